#pragma once

class Scope;

void RegisterDex(Scope& scope);
