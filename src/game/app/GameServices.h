#pragma once

class AppDependencies;
class Scope;

// Puts everything that the game consists of into the app's scope.
void RegisterGameServices(Scope& scope, const AppDependencies& dependencies);
