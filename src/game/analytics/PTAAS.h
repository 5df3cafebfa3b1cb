#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

namespace Velmora {
class IPlaytest;
}

// Notes in the log when a playtest is recorded, so that reports tell.
class PTAAS : public BaseService, public IInitializableFeature {
public:
	PTAAS(ServiceContext& context, Velmora::IPlaytest& playtest) : BaseService("PTAAS", context), playtest(playtest) {}

	void Initialize() override;

private:
	Velmora::IPlaytest& playtest;
};
