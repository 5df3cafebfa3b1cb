#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Label;
}

namespace critters {

class CharacterEquipmentInstance;

// The animation of one dropped reward: it pops out, hops aside, flies to its target and disappears. Then it calls
// onComplete and destroys itself.
class ItemDrop : public Component {
public:
	// The path, in world positions.
	struct Route {
		Vector3 start;
		Vector3 offset; // where it hops to
		Vector3 target = {};
		std::function<void()> onComplete = {};
	};

	Ref<Image> itemImage;
	Ref<Object> runeHolder;
	Ref<Object> textHolder;
	Ref<Label> dropText;
	TemplateRef runeStonePrefab;
	Sprite xpSprite;

	void DropXp(std::int32_t amount, const Route& route);
	void DropItem(Sprite itemSprite, std::int32_t amount, const Route& route, float sizeFactor, bool showText);
	void DropItem(std::shared_ptr<const CharacterEquipmentInstance> equipment, const Route& route);
	// For a full inventory: the item pops out, tells that there is no room, and disappears.
	void DropItemChestFull(Sprite itemSprite, const Route& route);

	void List(Members& m) override;

private:
	// Without a sprite, the rune is shown instead.
	void ShowItem(Sprite itemSprite, bool showText);
	Sequence PopOut(const Route& route, float sizeFactor);
	void DropMovement(const Route& route, float sizeFactor);
};

} // namespace critters
