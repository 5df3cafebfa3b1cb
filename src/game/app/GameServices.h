#pragma once

class AppDependencies;
class Scope;

// Registers all services of the game.
void RegisterGameServices(Scope& scope, const AppDependencies& dependencies);
