#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Image;
class Label;
struct Color;
} // namespace velmora

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;
class UiButton;

// The button of a set on the inventory's first page: its icon and colour, the number of items, and a badge for new
// ones.
class SetButton final : public Component {
public:
	Ref<UiButton> button;

	void Set(std::shared_ptr<IAsyncSpriteProvider> iconProvider, const Color& backgroundColor);
	void OnItemCountChange(std::int32_t count);
	void OnNewItemsChange(bool hasNewItems);

	void List(Members& m) override;

private:
	Ref<AsyncImage> icon;
	Ref<Image> background;
	Ref<Label> countText;
	Ref<Object> badge;
};

} // namespace critters
