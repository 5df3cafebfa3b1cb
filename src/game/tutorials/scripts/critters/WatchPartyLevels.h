#pragma once

#include <functional>

namespace critters {

class IPartyProvider;
class NewCharacterHandler;

// Calls the handler for every party member: immediately, when its level changes, and when the party changes.
[[nodiscard]] std::shared_ptr<IDisposable> WatchPartyLevels(
	IPartyProvider& party, std::function<void(const std::shared_ptr<NewCharacterHandler>&)> handler);

} // namespace critters
