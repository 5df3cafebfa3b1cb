#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/platform/sampler/streamers/INimbelStreamer.h"

namespace velmora {
class Label;
class Rectangle;
} // namespace velmora

namespace velmora::Sampler {

// An overlay that shows the running markers and the latest measurements. Add it to an object whose Rectangle covers the
// screen, and pass it to Nimbel::AddStreamer.
class NimbelDebugStreamer : public Component, public INimbelStreamer {
public:
	void AddFloat(const NimbelLogger& logger, float log) override { latestReadings.Set(logger.name, log); }
	void StartMarker(const std::string& marker) override { markers.push_back(marker); }
	void StopMarker(const std::string& marker) override { std::erase(markers, marker); }

	void OnStarted() override;
	void OnLateUpdate() override;

private:
	struct Row {
		Ref<Label> name;
		Ref<Label> value;
	};

	void ShowRow(std::size_t index, const std::string& name, const std::string& value = {});

	std::vector<std::string> markers;
	OrderedMap<std::string, float> latestReadings;
	Ref<Rectangle> background;
	std::vector<Row> rows;
};

} // namespace velmora::Sampler
