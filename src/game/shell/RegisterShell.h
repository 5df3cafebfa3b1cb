#pragma once

class Scope;

// Registers the factories, the main view's controllers and other classes that all screens share.
void RegisterShell(Scope& scope);
