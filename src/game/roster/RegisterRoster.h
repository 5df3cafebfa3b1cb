#pragma once

class Scope;

void RegisterRoster(Scope& scope);
