#pragma once

class Scope;

void RegisterPlayer(Scope& scope);
