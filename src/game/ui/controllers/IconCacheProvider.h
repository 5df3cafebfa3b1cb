#pragma once

#include "game/equipment/EquipmentSet.h"
#include "game/equipment/EquipmentType.h"
#include "game/icons/AtlasSprite.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/icons/IIconsCacheProvider.h"
#include "velmora/base/Owned.h"

#include <map>

namespace velmora {
struct AssetKey;
}

namespace critters {

enum class ItemType : std::uint8_t;
class CharacterRepository;
class EquipmentInfoManager;
class ICharacterEquipmentInstance;
class SpriteAddressableHandler;
struct EnemyRepository;

// Gives out sprite providers for icons. Each picture is loaded once, and all are released when the cache is disposed;
// from then on every getter returns null. Each view controller has a cache of its own.
class IconCacheProvider final : public Owned, public IDisposable, public IIconsCacheProvider {
public:
	using Provider = std::shared_ptr<IAsyncSpriteProvider>;

	IconCacheProvider(const EquipmentInfoManager& equipmentInfoManager, const CharacterRepository& characterRepository,
		const EnemyRepository& enemyRepository)
		: equipmentInfoManager(equipmentInfoManager),
		  characterRepository(characterRepository),
		  enemyRepository(enemyRepository) {}

	Provider GetChestIcon();
	// Returns the picture of a chicken for an unknown species.
	Provider GetCharacterIcon(const std::string& characterId, CharacterAge age) override;
	// Throws ArgumentException for an unknown enemy.
	Provider GetEnemyIcon(const std::string& enemyId);
	Provider GetSetIcon(const ICharacterEquipmentInstance& equipment);
	Provider GetSetIcon(EquipmentSet::SetEffect setEffect);
	Provider GetEquipmentIcon(const ICharacterEquipmentInstance& equipment);
	Provider GetEquipmentIcon(EquipmentSet::SetEffect setEffect, EquipmentType equipmentType);
	// The icon can depend on the amount: many coins are shown as a pile. Null for an item without an icon.
	Provider GetItemIcon(ItemType itemType, std::int64_t amount = 1);

	// The icon for any other sprite that the data names.
	Provider GetIcon(const AtlasSprite& sprite);
	Provider GetIcon(const AssetKey& address);

	void Dispose() override;

private:
	const EquipmentInfoManager& equipmentInfoManager;
	const CharacterRepository& characterRepository;
	const EnemyRepository& enemyRepository;
	std::map<std::string, std::shared_ptr<SpriteAddressableHandler>> handlers; // by atlas and sprite
	std::set<std::string> unknownCharacters; // reported already, so that each is logged once
	bool disposed = false;
};

} // namespace critters
