#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <cstdint>
#include <string>
#include <vector>

namespace velmora {

// Names as they appear in analytics.
ENUM(Reachability, NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork);
ENUM(BatteryState, Unknown, Charging, Discharging, NotCharging, Full);

struct Battery {
	BatteryState state = BatteryState::Unknown;
	float level = -1; // 0 to 1; negative: unknown
};

struct ScreenFacts {
	int width = 1080; // in pixels
	int height = 1920;
	float density = 160; // pixels per inch
	int refreshRate = 60;
};

// The GPU and its limits, as analytics report them.
struct GraphicsFacts {
	std::string name;
	std::string vendor;
	std::string version;
	std::string api; // "OpenGLES3"
	int shaderLevel = 0;
	int maxTextureSize = 0;
	int maxCubemapSize = 0;
	int renderTargetCount = 0;
	int memorySize = 0;         // MB; 0: unknown
	std::string textureFormats; // joined by commas
	std::string renderTextureFormats;
};

// The machine that the game runs on: hardware and system information, current status, and services such as the
// clipboard. Unknown strings are empty. A test derives from it, or sets the fields of its own instance
// (tests/kit/TestDevice.h). Any thread may read; fields are set on the main thread before workers start.
class Device : public ProcessWide<Device> {
public:
	Device();
	virtual ~Device() = default;
	static std::shared_ptr<Device> MakeDefault();

	std::string appVersion; // three numbers
	std::string buildNumber;
	std::string deviceId; // the same at every start of this app on this machine
	std::string platform; // "Linux"
	std::string system;   // "Linux 6.1 Debian GNU/Linux 12"
	int systemLevel = 0;  // the API level of a phone's operating system
	std::string model;
	std::string brand;
	std::string codeName; // the maker's name for this kind of device
	bool hasPlayServices = false;
	std::vector<std::string> installedApps; // of the same maker, by package id
	std::string processor;
	int processorCount = 1;
	int processorFrequency = 0; // MHz
	int memorySize = 0;         // MB
	std::string language;       // "pt"
	std::string country;        // "BR"; may be empty
	ScreenFacts screen;
	GraphicsFacts graphics;

	// Names the app and its data folder, such as "com.example.my-game". By default it is the program's own name.
	const std::string& packageId() const { return packageId_; }
	// Throws once the app's folders lie under another name.
	void SetPackageId(const std::string& id);

	// "pt-BR", or the language alone.
	std::string culture() const;

	virtual Reachability reachability() const;
	// The IP addresses of this device, by which one network can be told from another. Empty while it is offline.
	virtual std::string networkAddresses() const;
	virtual Battery battery() const;
	// The current offset of local time from UTC.
	virtual TimeSpan timeZoneOffset() const;
	// "+02:00"
	std::string timeZoneText() const;
	// In UTC, derived from the wall clock, so it shifts when the user changes the time.
	virtual DateTime bootTime() const;
	// Monotonic time since the machine booted, sleep included.
	virtual TimeSpan uptime() const;
	// Resident plus swapped bytes of the process; 0: unknown.
	virtual std::int64_t memoryUsed() const;
	// Seconds of CPU time that the process has used.
	virtual double processorTime() const;

	virtual void KeepScreenAwake(bool awake);
	virtual void Vibrate();
	virtual std::string clipboard() const;
	virtual void SetClipboard(const std::string& text);
	// Opens a web, mailto or store URL outside the app. False for any other scheme, or when nothing can open it.
	virtual bool OpenAddress(const std::string& address);
	static bool IsOpenable(const std::string& address);

	// The allowed screen orientations. A desktop only stores them.
	struct Rotation {
		bool portrait = true;
		bool portraitUpsideDown = false;
		bool landscapeLeft = false;
		bool landscapeRight = false;
	};
	Rotation rotation;

	// Queries the GPU and the display. Needs a current OpenGL context.
	void ReadGraphics();

private:
	std::string packageId_;
};

} // namespace velmora
