#pragma once

#include "game/critters/ICharacterInstance.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"

namespace critters {

class IAsyncSpriteProvider;

// A piece of equipment in the running game: the saved item with its set and its icons.
class EquipmentHandler final : public Owned, public IDisposable {
public:
	// Loads and owns both icons. The set may be null.
	EquipmentHandler(std::shared_ptr<ICharacterEquipmentInstance> equipmentInstance, const AtlasSprite& iconAddress,
		const AtlasSprite& setIconAddress, const EquipmentSet* set);
	// Uses icons that belong to somebody else.
	EquipmentHandler(std::shared_ptr<ICharacterEquipmentInstance> equipmentInstance,
		std::shared_ptr<IAsyncSpriteProvider> iconProvider, std::shared_ptr<IAsyncSpriteProvider> setIconProvider,
		const EquipmentSet* set);

	const std::shared_ptr<ICharacterEquipmentInstance>& equipmentInstance() const { return equipmentInstance_; }
	const std::string& uniqueId() const { return equipmentInstance_->uniqueId(); }
	const EquipmentSet* set() const { return set_; }
	const std::shared_ptr<IAsyncSpriteProvider>& iconProvider() const { return iconProvider_; }
	const std::shared_ptr<IAsyncSpriteProvider>& setIconProvider() const { return setIconProvider_; }

	// Raised when the item has been upgraded.
	IEventBinder<>& onUpdateBinder() { return update; }
	void TriggerUpdate() { update.Trigger(); }

	void Dispose() override;

private:
	std::shared_ptr<ICharacterEquipmentInstance> equipmentInstance_;
	const EquipmentSet* set_;
	std::shared_ptr<IAsyncSpriteProvider> iconProvider_;
	std::shared_ptr<IAsyncSpriteProvider> setIconProvider_;
	Disposables ownIcons;
	BindableEvent<> update;
};

} // namespace critters
