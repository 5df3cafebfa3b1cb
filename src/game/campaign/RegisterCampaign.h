#pragma once

class Scope;

void RegisterCampaign(Scope& scope);
