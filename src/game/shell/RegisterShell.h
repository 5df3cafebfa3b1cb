#pragma once

class Scope;

// The factories, the shell's controllers and what else all screens share.
void RegisterShell(Scope& scope);
