/*
 * Declares a small portrait that different templates can use. The flags and colours are listed as
 * members along with the parts, and tell Setup which parts to fill.
 */
#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// The portrait of a critter or enemy that appears in a stage.
class MapIconView final : public Component {
public:
	// The level is shown exactly as given, so the caller adds 1 to an index that starts at 0.
	void Setup(std::shared_ptr<IAsyncSpriteProvider> picture, bool isDiscovered, std::int32_t level, bool isEnemy);
	void Setup(const Sprite& picture, bool isDiscovered, std::int32_t level, bool isEnemy);
	void SetLocked();

	void List(Members& m) override;

private:
	void SetupMarks(bool isDiscovered, std::int32_t level, bool isEnemy);

	Ref<AsyncImage> iconImage;
	Ref<Object> lockIcon;
	Ref<Object> hiddenLayer;
	Ref<Label> levelText;
	Ref<Image> frame;
	Ref<Image> bg;
	// If false, levelText is not used and the level given to Setup is ignored.
	bool hasLevel = false;
	bool hasLock = true;
	// Applied to the background, and enemyColorFrame to the frame, for enemies only.
	Color enemyColor;
	Color enemyColorFrame;
};

} // namespace critters
