#pragma once

class Scope;

// What battle scenes and their flows need. The flows themselves are made by the screens that run them.
void RegisterBattle(Scope& scope);
