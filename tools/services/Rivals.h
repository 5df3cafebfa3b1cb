#pragma once

class LocalServices;

// Fills the stand-in with a hundred made-up players: a public profile each, and a score on every leaderboard. They are
// the same at every start.
void AddRivals(LocalServices& services);
