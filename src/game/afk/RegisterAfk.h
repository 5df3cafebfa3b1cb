#pragma once

class Scope;

void RegisterAfk(Scope& scope);
