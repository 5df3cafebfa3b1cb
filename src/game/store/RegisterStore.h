#pragma once

class Scope;

void RegisterStore(Scope& scope);
