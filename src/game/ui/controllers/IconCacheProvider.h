#pragma once

#include "base/Owned.h"
#include "game/equipment/EquipmentSet.h"
#include "game/equipment/EquipmentType.h"
#include "game/icons/AtlasSprite.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/icons/IIconsCacheProvider.h"

#include <map>

enum class ItemType : std::uint8_t;
class CharacterRepository;
class EquipmentInfoManager;
class ICharacterEquipmentInstance;
class SpriteAddressableHandler;
struct AssetKey;
struct EnemyRepository;

// Hands out sprite providers for icons, loads each picture once and releases them together. Every view controller has a
// cache of its own. Once it is disposed, every getter answers null.
class IconCacheProvider final : public Owned, public IDisposable, public IIconsCacheProvider {
public:
	using Provider = std::shared_ptr<IAsyncSpriteProvider>;

	IconCacheProvider(const EquipmentInfoManager& equipmentInfoManager, const CharacterRepository& characterRepository,
		const EnemyRepository& enemyRepository)
		: equipmentInfoManager(equipmentInfoManager),
		  characterRepository(characterRepository),
		  enemyRepository(enemyRepository) {}

	Provider GetChestIcon();
	// An unknown species is shown as a chicken.
	Provider GetCharacterIcon(const std::string& characterId, CharacterAge age) override;
	// Throws ArgumentException for an unknown enemy.
	Provider GetEnemyIcon(const std::string& enemyId);
	Provider GetSetIcon(const ICharacterEquipmentInstance& equipment);
	Provider GetSetIcon(EquipmentSet::SetEffect setEffect);
	Provider GetEquipmentIcon(const ICharacterEquipmentInstance& equipment);
	Provider GetEquipmentIcon(EquipmentSet::SetEffect setEffect, EquipmentType equipmentType);
	// Many coins are a pile. Null for an item without an icon.
	Provider GetItemIcon(ItemType itemType, std::int64_t amount = 1);

	// Any other picture that the data names.
	Provider GetIcon(const AtlasSprite& sprite);
	Provider GetIcon(const AssetKey& address);

	void Dispose() override;

private:
	const EquipmentInfoManager& equipmentInfoManager;
	const CharacterRepository& characterRepository;
	const EnemyRepository& enemyRepository;
	std::map<std::string, std::shared_ptr<SpriteAddressableHandler>> handlers; // by atlas and sprite
	std::set<std::string> unknownCharacters; // each is reported once
	bool disposed = false;
};
