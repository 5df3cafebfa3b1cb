/*
 * Gathers the facts about the current device into one "DeviceParameters" event and hands it to the
 * analytics. Numbers and flags are converted to text first. Memory, processor, screen and texture
 * sizes come straight from Device, while the "supports" flags are derived from the shader level.
 */
#include "velmora/platform/device/DeviceInfoAnalytics.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/device/Device.h"
#include "velmora/platform/analytics/IAnalytics.h"

namespace velmora {

void DeviceInfoAnalytics::SendDeviceParametersEvent(const std::string& androidDeviceGroupName) const {
	const Device& device = Device::Current();
	const GraphicsFacts& graphics = device.graphics;
	// Each version of the graphics API guarantees its features on every device that supports it.
	const std::string hasVersion30 = ToText(graphics.shaderLevel >= 30);
	// The thresholds build on each other: level 31 gives true here and for hasVersion30 but false
	// for hasVersion32, so compute shaders are reported as supported and cubemap array textures
	// are not.
	const std::string hasVersion31 = ToText(graphics.shaderLevel >= 31);
	const std::string hasVersion32 = ToText(graphics.shaderLevel >= 32);
	// The flags are inferred, not probed: a device below a threshold is reported without the
	// feature even if it offers it in another way. An empty group name is sent as "UNDEFINED", so
	// the parameter has a visible value in every event.
	analytics->SendEvent("DeviceParameters",
		{
			{"deviceModel", device.model},
			{"operatingSystem", device.system},
			{"systemMemorySize", ToText(device.memorySize)},
			{"processorCount", ToText(device.processorCount)},
			{"processorFrequency", ToText(device.processorFrequency)},
			{"processorType", device.processor},
			{"supportsInstancing", hasVersion30},
			{"supportsShadows", hasVersion30},
			{"graphicsDeviceType", graphics.api},
			{"graphicsDeviceName", graphics.name},
			{"graphicsDeviceVendor", graphics.vendor},
			{"graphicsDeviceVersion", graphics.version},
			{"graphicsMemorySize", ToText(graphics.memorySize)},
			{"graphicsMultiThreaded", ToText(false)},
			{"graphicsShaderLevel", ToText(graphics.shaderLevel)},
			{"maxTextureSize", ToText(graphics.maxTextureSize)},
			{"maxCubemapSize", ToText(graphics.maxCubemapSize)},
			{"screenDPI", ToText(device.screen.density)},
			{"screenHeight", ToText(device.screen.height)},
			{"screenWidth", ToText(device.screen.width)},
			{"supports2DArrayTextures", hasVersion30},
			{"supports3DRenderTextures", hasVersion30},
			{"supports3DTextures", hasVersion30},
			{"supportedRenderTargetCount", ToText(graphics.renderTargetCount)},
			{"supportsComputeShaders", hasVersion31},
			{"supportsCubemapArrayTextures", hasVersion32},
			{"supportsSeparatedRenderTargetsBlend", hasVersion32},
			{"supportsSetConstantBuffer", hasVersion30},
			{"supportedTextureFormat", graphics.textureFormats},
			{"supportedRenderTextureFormat", graphics.renderTextureFormats},
			{"androidDeviceGroupName", androidDeviceGroupName.empty() ? "UNDEFINED" : androidDeviceGroupName},
		});
}

} // namespace velmora
