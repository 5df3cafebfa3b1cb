#include "platform/localization/languages/DataHolder.h"

#include "base/text/Text.h"

namespace Velmora::LocalizationInternal {

bool DataHolder::HasMetaData() const { return !metaDataLanguageInfos.empty() && !IsBlank(metaDataVersion); }

} // namespace Velmora::LocalizationInternal
