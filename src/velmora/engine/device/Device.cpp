#include "velmora/engine/device/Device.h"

#include "velmora/base/Exception.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Folders.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <algorithm>
#include <arpa/inet.h>
#include <array>
#include <cerrno>
#include <ctime>
#include <filesystem>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <sys/utsname.h>
#include <thread>
#include <unistd.h>

namespace velmora {

namespace {

// The content of a system file; empty when it cannot be read.
std::string ReadFact(const std::string& path) {
	try {
		return std::string(Trim(Files::ReadAllText(path)));
	} catch (const FileException&) {
		return {};
	}
}

// The value of the first line of the form "name: value" or "name=value".
std::string FactIn(const std::string& text, std::string_view name) {
	for (const std::string& line : Split(text, "\n")) {
		if (!line.starts_with(name)) continue;
		const std::string_view value = Trim(std::string_view(line).substr(name.size()));
		if (value.starts_with(':') || value.starts_with('=')) return Replace(Trim(value.substr(1)), "\"", "");
	}
	return {};
}

// The whole number at the beginning of a text, else 0.
std::int64_t LeadingNumber(const std::string& text) { return std::strtoll(text.c_str(), nullptr, 10); }

std::string SystemText() {
	utsname kernel{};
	::uname(&kernel);
	const std::string distribution = FactIn(ReadFact("/etc/os-release"), "PRETTY_NAME");
	return std::string(Trim(std::string(kernel.sysname) + " " + kernel.release + " " + distribution));
}

// "pt_BR.UTF-8"
std::string LocaleText() {
	for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
		const char* value = std::getenv(name);
		if (value && *value) return value;
	}
	return {};
}

bool IsOnline(const ifaddrs& link) {
	constexpr unsigned running = IFF_UP | IFF_RUNNING;
	if (!link.ifa_addr || (link.ifa_flags & running) != running || (link.ifa_flags & IFF_LOOPBACK)) return false;
	if (link.ifa_addr->sa_family == AF_INET) return true;
	if (link.ifa_addr->sa_family != AF_INET6) return false;
	return !IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6*>(link.ifa_addr)->sin6_addr);
}

std::string AddressText(const sockaddr& address) {
	std::array<char, INET6_ADDRSTRLEN> text{};
	const void* bytes = address.sa_family == AF_INET
		? static_cast<const void*>(&reinterpret_cast<const sockaddr_in&>(address).sin_addr)
		: &reinterpret_cast<const sockaddr_in6&>(address).sin6_addr;
	::inet_ntop(address.sa_family, bytes, text.data(), text.size());
	return text.data();
}

std::string GraphicsText(GLenum name) {
	const auto* text = reinterpret_cast<const char*>(::glGetString(name));
	return text ? text : "";
}

int GraphicsNumber(GLenum name) {
	GLint number = 0;
	::glGetIntegerv(name, &number);
	return number;
}

// Hashed, so that the machine's own id never leaves it.
std::string DeviceIdFor(const std::string& packageId) {
	const std::string machine = ReadFact("/etc/machine-id");
	return machine.empty() ? "" : ToLower(Sha256Hex(machine + packageId).substr(0, 32));
}

} // namespace

std::shared_ptr<Device> Device::MakeDefault() { return std::make_shared<Device>(); }

Device::Device()
	: appVersion("0.25.0"), buildNumber("1"), platform("Linux"), packageId_(::program_invocation_short_name) {
	deviceId = DeviceIdFor(packageId_);
	system = SystemText();
	model = ReadFact("/sys/devices/virtual/dmi/id/product_name");
	brand = ReadFact("/sys/devices/virtual/dmi/id/sys_vendor");

	const std::string processors = ReadFact("/proc/cpuinfo");
	processor = FactIn(processors, "model name");
	processorFrequency = static_cast<int>(LeadingNumber(FactIn(processors, "cpu MHz")));
	processorCount = std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
	memorySize = static_cast<int>(::sysconf(_SC_PHYS_PAGES) / 1024 * ::sysconf(_SC_PAGESIZE) / 1024);

	const std::string locale = LocaleText().substr(0, LocaleText().find_first_of(".@"));
	const std::size_t line = locale.find('_');
	language = locale.substr(0, line);
	if (language.empty() || language == "C" || language == "POSIX") language = "en";
	if (line != locale.npos) country = locale.substr(line + 1);
}

void Device::SetPackageId(const std::string& id) {
	if (id == packageId_) return;
	if (Folders::areNamed())
		throw InvalidOperationException("The package id " + id +
			" comes too late: the app's folders are already named " + packageId_ + ". Set it first in main.");
	packageId_ = id;
	deviceId = DeviceIdFor(id);
}

std::string Device::culture() const { return country.empty() ? language : language + "-" + country; }

Reachability Device::reachability() const {
	return networkAddresses().empty() ? Reachability::NotReachable : Reachability::ReachableViaLocalAreaNetwork;
}

std::string Device::networkAddresses() const {
	ifaddrs* links = nullptr;
	if (::getifaddrs(&links) != 0) return {};
	std::string addresses;
	for (const ifaddrs* link = links; link; link = link->ifa_next) {
		if (IsOnline(*link)) addresses += AddressText(*link->ifa_addr) + " ";
	}
	::freeifaddrs(links);
	return addresses;
}

Battery Device::battery() const {
	const std::string supplies = "/sys/class/power_supply";
	// A sandbox may deny access to it.
	std::error_code ignored;
	if (!std::filesystem::is_directory(supplies, ignored)) return {};
	for (const std::string& supply : Files::FoldersIn(supplies)) {
		const std::string capacity = ReadFact(supply + "/capacity");
		if (ReadFact(supply + "/type") != "Battery" || capacity.empty()) continue;
		Battery battery;
		battery.level = static_cast<float>(LeadingNumber(capacity)) / 100;
		TryParse(Replace(ReadFact(supply + "/status"), " ", ""), battery.state);
		return battery;
	}
	return {};
}

TimeSpan Device::timeZoneOffset() const {
	const std::time_t now = std::time(nullptr);
	std::tm local{};
	::localtime_r(&now, &local);
	return TimeSpan(local.tm_gmtoff * TimeSpan::TicksPerSecond);
}

std::string Device::timeZoneText() const {
	const TimeSpan offset = timeZoneOffset();
	const TimeSpan length = offset.Duration();
	char text[16];
	std::snprintf(
		text, sizeof text, "%c%02d:%02d", offset < TimeSpan::Zero ? '-' : '+', length.hours(), length.minutes());
	return text;
}

DateTime Device::bootTime() const { return DateTime::UtcNow() - uptime(); }

TimeSpan Device::uptime() const {
	timespec running{};
	::clock_gettime(CLOCK_BOOTTIME, &running);
	return TimeSpan(running.tv_sec * TimeSpan::TicksPerSecond + running.tv_nsec / 100);
}

std::int64_t Device::memoryUsed() const {
	const std::string status = ReadFact("/proc/self/status");
	return 1024 * (LeadingNumber(FactIn(status, "VmRSS")) + LeadingNumber(FactIn(status, "VmSwap")));
}

double Device::processorTime() const {
	timespec taken{};
	::clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &taken);
	return static_cast<double>(taken.tv_sec) + static_cast<double>(taken.tv_nsec) / 1e9;
}

void Device::KeepScreenAwake(bool awake) {
	if (awake) {
		::SDL_DisableScreenSaver();
	} else {
		::SDL_EnableScreenSaver();
	}
}

// A desktop has nothing that vibrates.
void Device::Vibrate() {}

std::string Device::clipboard() const {
	char* text = ::SDL_GetClipboardText();
	std::string copy = text ? text : "";
	::SDL_free(text);
	return copy;
}

void Device::SetClipboard(const std::string& text) { ::SDL_SetClipboardText(text.c_str()); }

bool Device::OpenAddress(const std::string& address) {
	return IsOpenable(address) && ::SDL_OpenURL(address.c_str()) == 0;
}

bool Device::IsOpenable(const std::string& address) {
	const bool isPlain = std::all_of(
		address.begin(), address.end(), [](char each) { return each > ' ' && each != '\x7F'; });
	const std::string start = ToLower(address.substr(0, 8));
	const bool isStorePage = address.starts_with("market://details?id=");
	return isPlain &&
		(start == "https://" || start.starts_with("http://") || start.starts_with("mailto:") || isStorePage);
}

void Device::ReadGraphics() {
	graphics.name = GraphicsText(GL_RENDERER);
	graphics.vendor = GraphicsText(GL_VENDOR);
	graphics.version = GraphicsText(GL_VERSION);
	graphics.api = "OpenGLES3";
	graphics.shaderLevel = 10 * GraphicsNumber(GL_MAJOR_VERSION) + GraphicsNumber(GL_MINOR_VERSION);
	graphics.maxTextureSize = GraphicsNumber(GL_MAX_TEXTURE_SIZE);
	graphics.maxCubemapSize = GraphicsNumber(GL_MAX_CUBE_MAP_TEXTURE_SIZE);
	graphics.renderTargetCount = GraphicsNumber(GL_MAX_DRAW_BUFFERS);
	// The formats that OpenGL ES 3 guarantees.
	graphics.textureFormats = "R8,RG16,RGB24,RGBA32,RGB565,RGBA4444,RHalf,RGHalf,RGBAHalf,ETC2_RGB,ETC2_RGBA8";
	graphics.renderTextureFormats = "ARGB32,Depth,RGB565,ARGB4444,ARGB1555,R8,RG16";

	SDL_Window* window = ::SDL_GL_GetCurrentWindow();
	if (!window) return;
	::SDL_GL_GetDrawableSize(window, &screen.width, &screen.height);
	const int display = std::max(0, ::SDL_GetWindowDisplayIndex(window));
	::SDL_GetDisplayDPI(display, &screen.density, nullptr, nullptr);
	SDL_DisplayMode mode{};
	if (::SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0)
		screen.refreshRate = mode.refresh_rate;
}

} // namespace velmora
