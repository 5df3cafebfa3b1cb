#pragma once

class Scope;

void RegisterBreeding(Scope& scope);
