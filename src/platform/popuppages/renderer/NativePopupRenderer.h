#pragma once

#include "engine/picture/Sprite.h"
#include "platform/popuppages/page/PopupConfig.h"
#include "platform/popuppages/renderer/CustomRendererProvider.h"
#include "platform/popuppages/renderer/IPopupRenderer.h"
#include <map>

class Label;

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Popups {

// Builds the objects of one page under a canvas of their own: a rectangle for each node, placed by its percentages,
// with text, picture, button, video, timer or the game's own content. The textures go with the objects.
class NativePopupRenderer : public IPopupRenderer {
public:
	struct Settings {
		IPlatformLogger& logger;
		const TextMap& fonts;
		const CustomRendererProvider& customRenderers;
		std::int16_t sortingOrder;
	};

	explicit NativePopupRenderer(Settings settings) : settings(std::move(settings)) {}

	Object& RenderPopup(const PopupConfig& page, ClickHandler onClick, bool debugMode) override;

private:
	void RenderObject(Object& parent, const ObjectConfig& node);
	Vector2 SizeOf(const ObjectConfig& node, Vector2 parentSize) const;
	void RenderComponent(Object& object, const ComponentConfig& config);
	void RenderTimer(Object& object, const TimerConfig& config) const;
	Label& AddText(Object& object, const LabelConfig& config) const;
	void ApplyFont(Label& label, const LabelConfig& config) const;
	void RenderImage(Object& object, const ImageConfig& config);
	void RenderButton(Object& object, const ButtonConfig& config) const;
	void RenderCustom(Object& object, const CustomConfig& config) const;

	const Settings settings;
	ClickHandler onClick;
	bool debugMode = false;
	Vector2 viewport;
	std::map<std::string, std::vector<Sprite>> cachedTextures; // the frames of each location
};

} // namespace Velmora::Popups
