#include "game/tutorials/scripts/critters/WatchPartyLevels.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IPartyProvider.h"
#include "velmora/base/events/Disposables.h"

namespace critters {

std::shared_ptr<IDisposable> WatchPartyLevels(
	IPartyProvider& party, std::function<void(const std::shared_ptr<NewCharacterHandler>&)> handler) {
	const auto levels = std::make_shared<Disposables>();
	const auto watch = std::make_shared<Disposables>();
	watch->Add(party.partyChangedBinder().BindAndInvoke([&party, levels, handler] {
		levels->Dispose();
		for (const auto& member : party.GetParty()) {
			if (member) levels->Add(member->currentLevel().BindAndInvoke([handler, member] { handler(member); }));
		}
	}));
	watch->Add(levels);
	return watch;
}

} // namespace critters
