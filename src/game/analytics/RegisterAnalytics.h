#pragma once

class Scope;

void RegisterAnalytics(Scope& scope);
