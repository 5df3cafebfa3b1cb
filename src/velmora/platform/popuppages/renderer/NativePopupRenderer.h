#pragma once

#include "velmora/engine/picture/Sprite.h"
#include "velmora/platform/popuppages/page/PopupConfig.h"
#include "velmora/platform/popuppages/renderer/CustomRendererProvider.h"
#include "velmora/platform/popuppages/renderer/IPopupRenderer.h"
#include <map>

namespace velmora {
class Label;
}

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Popups {

// Creates the scene objects of a page under a separate canvas: a rectangle for each node with its text, image, button,
// video, timer or custom content. Textures are released with the objects.
class NativePopupRenderer : public IPopupRenderer {
public:
	struct Settings {
		IPlatformLogger& logger;
		const CaseInsensitiveMap<std::string>& fonts;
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
	std::map<std::string, std::vector<Sprite>> cachedTextures; // frames by image location
};

} // namespace velmora::Popups
