#pragma once

class Scope;

void RegisterFeatures(Scope& scope);
