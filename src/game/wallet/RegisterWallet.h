#pragma once

class Scope;

void RegisterWallet(Scope& scope);
