#pragma once

class Scope;

void RegisterNewGame(Scope& scope);
