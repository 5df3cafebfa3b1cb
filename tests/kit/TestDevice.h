#pragma once

#include "velmora/engine/device/Device.h"

#include <vector>

// Replaces the device while it exists. The test can set its properties, and it records what it was asked to do. It is
// online by default.
class TestDevice : public Device {
public:
	TestDevice();
	~TestDevice() override;

	Reachability reachable = Reachability::ReachableViaLocalAreaNetwork;
	std::string addresses = "192.0.2.1"; // of the network that it is in
	Battery charge;
	TimeSpan offset;
	DateTime boot = DateTime(2025, 1, 1, 0, 0, 0, DateTimeKind::Utc);
	TimeSpan up = TimeSpan::FromHours(1); // without the time of a TestClock; advance it, and the device has slept

	bool isKeptAwake = false;
	int vibrations = 0;
	std::string copied;
	std::vector<std::string> openedAddresses;

	Reachability reachability() const override { return reachable; }
	std::string networkAddresses() const override { return reachable == Reachability::NotReachable ? "" : addresses; }
	Battery battery() const override { return charge; }
	TimeSpan timeZoneOffset() const override { return offset; }
	DateTime bootTime() const override { return boot; }
	TimeSpan uptime() const override;
	void KeepScreenAwake(bool awake) override { isKeptAwake = awake; }
	void Vibrate() override { ++vibrations; }
	std::string clipboard() const override { return copied; }
	void SetClipboard(const std::string& text) override { copied = text; }
	bool OpenAddress(const std::string& address) override;

private:
	std::shared_ptr<Device> former;
};
