#pragma once

#include "base/Enum.h"
#include "base/time/DateTime.h"
#include "engine/injection/ProcessWide.h"

#include <cstdint>
#include <string>
#include <vector>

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

// The machine that the game runs on: what it is, how it stands, and what it can do for the game. Texts are never
// missing, at worst empty. A test derives from it, or sets the fields of its own instance (tests/kit/TestDevice.h). Any
// thread may read; fields are set on the main thread before workers start.
class Device : public ProcessWide<Device> {
public:
	Device();
	virtual ~Device() = default;
	static std::shared_ptr<Device> MakeDefault();

	std::string appVersion; // three numbers
	std::string packageId;
	std::string buildNumber;
	std::string deviceId; // the same at every start on this machine
	std::string platform; // "Linux"
	std::string system; // "Linux 6.1 Debian GNU/Linux 12"
	int systemLevel = 0; // by which apps know what a phone's system can do
	std::string model;
	std::string brand;
	std::string codeName; // the maker's name for this kind of device
	bool hasPlayServices = false;
	std::vector<std::string> installedApps; // of the same maker, by package id
	std::string processor;
	int processorCount = 1;
	int processorFrequency = 0; // MHz
	int memorySize = 0; // MB
	std::string language; // "pt"
	std::string country; // "BR"; may be empty
	ScreenFacts screen;
	GraphicsFacts graphics;

	// "pt-BR", or the language alone.
	std::string culture() const;

	virtual Reachability reachability() const;
	virtual Battery battery() const;
	// The local time's distance from UTC at this moment.
	virtual TimeSpan timeZoneOffset() const;
	// "+02:00"
	std::string timeZoneText() const;
	// UTC, as the wall clock now reckons it: it moves when somebody sets the clock.
	virtual DateTime bootTime() const;
	// Since the machine started, sleep included. Nobody can set it.
	virtual TimeSpan uptime() const;
	// Bytes that the process occupies, swapped ones included; 0: unknown.
	virtual std::int64_t memoryUsed() const;
	// Seconds of processor time that the process has taken so far.
	virtual double processorTime() const;

	virtual void KeepScreenAwake(bool awake);
	virtual void Vibrate();
	virtual std::string clipboard() const;
	virtual void SetClipboard(const std::string& text);
	// Opens a web or mail address outside the app. False when it is another kind of address, or nothing can open it.
	virtual bool OpenAddress(const std::string& address);
	static bool IsOpenable(const std::string& address);

	// Which ways the picture may turn. A desktop only remembers it.
	struct Rotation {
		bool portrait = true;
		bool portraitUpsideDown = false;
		bool landscapeLeft = false;
		bool landscapeRight = false;
	};
	Rotation rotation;

	// Reads the graphics facts. The window calls it once its drawing context is current.
	void ReadGraphics();
};
