#pragma once

#include "game/events/Signal.h"
#include "game/maps/screens/world/IslandData.h"
#include "game/ui/cells/SimpleImageCell.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// One island on the world map: a picture, a banner with the name, and the critters that can be found there.
class AreaIslandView final : public Component {
public:
	Ref<UiButton> islandButton;
	// Raised with the area's index.
	Signal<std::int32_t> onIslandSelected;

	void Setup(const IslandData& data);
	// Moves the island sideways. The critters are shown on the other side.
	void MoveBy(Vector2 offset);
	void Unselect();

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { disposables.Dispose(); }

private:
	void SetupBanner();
	void SetupCells();
	void ApplyState();
	void ShowOutline(bool shown);

	Ref<Rectangle> contentParent;
	Ref<AsyncImage> island;
	Ref<AsyncImage> islandBack;
	Ref<AsyncImage> islandBlackOutline;
	std::vector<Ref<Image>> banner; // the middle part and both ends
	Ref<Label> bannerText;
	Ref<AsyncImage> bannerSprite;
	Ref<Image> bannerSpriteBG;
	Ref<Object> bannerLockedIcon;
	Ref<Object> bannerCheckIcon;
	Ref<Object> selectedText;
	Ref<Rectangle> cellsParent;
	Ref<Object> lockedCell;
	TemplateRef cellTemplate;
	Look grayscaleMaterial = Look::Greyscale;
	Look defaultMaterial = Look::Normal;
	std::vector<Ref<SimpleImageCell>> cellInstances;
	Disposables disposables;
	IslandData islandData;
};

} // namespace critters
