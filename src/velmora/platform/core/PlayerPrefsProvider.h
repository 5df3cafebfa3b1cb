#pragma once

#include <cstdint>
#include <string>

namespace velmora {

// Key-value preferences of the device, as an interface that tests can replace.
class IPlayerPrefsProvider {
public:
	virtual ~IPlayerPrefsProvider() = default;
	virtual bool HasKey(const std::string& key) const = 0;
	virtual std::string GetString(const std::string& key) const = 0; // empty when missing
	virtual void SetString(const std::string& key, const std::string& value) = 0;
	virtual void SetInt(const std::string& key, std::int32_t value) = 0;
	virtual std::int32_t GetInt(const std::string& key, std::int32_t defaultValue) const = 0;
	virtual void DeleteKey(const std::string& key) = 0;
	virtual void Save() = 0;
};

class PlayerPrefsProvider : public IPlayerPrefsProvider {
public:
	bool HasKey(const std::string& key) const override;
	std::string GetString(const std::string& key) const override;
	void SetString(const std::string& key, const std::string& value) override;
	void SetInt(const std::string& key, std::int32_t value) override;
	std::int32_t GetInt(const std::string& key, std::int32_t defaultValue) const override;
	void DeleteKey(const std::string& key) override;
	void Save() override;
};

} // namespace velmora
