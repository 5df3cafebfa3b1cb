#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

namespace velmora {
class IPlaytest;
}

namespace critters {

// Logs when a playtest is being recorded, so that crash reports contain it.
class PTAAS : public BaseService, public IInitializableFeature {
public:
	PTAAS(ServiceContext& context, IPlaytest& playtest) : BaseService("PTAAS", context), playtest(playtest) {}

	void Initialize() override;

private:
	IPlaytest& playtest;
};

} // namespace critters
