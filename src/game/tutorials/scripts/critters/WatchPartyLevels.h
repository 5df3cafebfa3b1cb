#pragma once

#include <functional>

class IPartyProvider;
class NewCharacterHandler;

// Calls the handler for every party member now, whenever one's level changes, and again when the party changes.
[[nodiscard]] std::shared_ptr<IDisposable> WatchPartyLevels(
	IPartyProvider& party, std::function<void(const std::shared_ptr<NewCharacterHandler>&)> handler);
