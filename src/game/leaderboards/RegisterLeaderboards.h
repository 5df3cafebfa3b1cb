#pragma once

class Scope;

void RegisterLeaderboards(Scope& scope);
