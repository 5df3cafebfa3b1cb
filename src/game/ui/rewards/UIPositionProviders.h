#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/math/Geometry.h"

#include <optional>

namespace critters {

// Interfaces by which screens tell UIPointsOfInterest where their elements are. All positions are in screen space.

enum class ItemType : std::uint8_t;
enum class MenuTabType : std::uint8_t;

// The buttons beside the battle that rewards can fly to.
ENUM(GameplayButtonType, Dex, SpeedUp, Quests, AutoCapture);

class IPartySlotUIPositionProvider {
public:
	virtual ~IPartySlotUIPositionProvider() = default;
	virtual Vector3 GetPartySlotUIPosition(std::int32_t memberIndex) const = 0;
};

class ICharacterTabUIPositionProvider {
public:
	virtual ~ICharacterTabUIPositionProvider() = default;
	virtual std::optional<Vector3> GetEquipmentsTabUIPosition() const = 0;
};

class IWalletUIPositionProvider {
public:
	virtual ~IWalletUIPositionProvider() = default;
	virtual Vector3 CurrencyUIPosition(ItemType currencyType) const = 0;
};

class IMenuTabUIPositionProvider {
public:
	virtual ~IMenuTabUIPositionProvider() = default;
	virtual std::optional<Vector3> GetMenuTabPosition(MenuTabType tabType) const = 0;
};

class IButtonUIPositionProvider {
public:
	virtual ~IButtonUIPositionProvider() = default;
	virtual Vector3 GetButtonUIPosition() const = 0;
};

// A UI element that shows one currency in place of the wallet bar.
class ICurrencyUIPositionProvider {
public:
	virtual ~ICurrencyUIPositionProvider() = default;
	virtual Vector3 CurrencyUIPosition() const = 0;
};

} // namespace critters
