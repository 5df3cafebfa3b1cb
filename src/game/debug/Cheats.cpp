#include "game/debug/Cheats.h"

#include "game/debug/RegisterDebug.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

namespace {

bool isEnabled = false;

} // namespace

void Cheats::SetEnabled(bool enabled) { isEnabled = enabled; }

std::shared_ptr<Scope> Cheats::Start(std::shared_ptr<Scope> gameScope) {
	if (!isEnabled) return nullptr;
	auto scope = Make<Scope>(std::move(gameScope));
	RegisterDebug(*scope);
	scope->Build();
	return scope;
}

} // namespace critters
