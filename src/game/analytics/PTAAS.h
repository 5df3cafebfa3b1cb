#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

namespace Velmora {
class IPlaytest;
}

// Logs when a playtest is being recorded, so that crash reports contain it.
class PTAAS : public BaseService, public IInitializableFeature {
public:
	PTAAS(ServiceContext& context, Velmora::IPlaytest& playtest) : BaseService("PTAAS", context), playtest(playtest) {}

	void Initialize() override;

private:
	Velmora::IPlaytest& playtest;
};
