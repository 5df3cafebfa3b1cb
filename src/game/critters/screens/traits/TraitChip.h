#pragma once

#include "game/critters/Traits.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

#include <map>

namespace velmora {
class Image;
class Label;
} // namespace velmora

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;

using TraitIconProviders = std::map<Traits, std::shared_ptr<IAsyncSpriteProvider>>;

// A trait's icon, optionally with its name, on a background in its colour.
class TraitChip final : public Component {
public:
	enum class TraitChipLayout { IconOnly, IconAndName };

	void SetTrait(Traits trait, TraitChipLayout layout, std::shared_ptr<IAsyncSpriteProvider> iconProvider);

	void List(Members& m) override;

private:
	void Resize(bool hasName);

	Ref<Image> traitBg;
	Ref<Label> traitName; // optional
	Ref<AsyncImage> traitIcon;
	bool updateSizes = true;
};

} // namespace critters
