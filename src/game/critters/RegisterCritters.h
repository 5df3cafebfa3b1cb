#pragma once

class Scope;

// Puts the services of critters and equipment into the app's scope.
void RegisterCritters(Scope& scope);
