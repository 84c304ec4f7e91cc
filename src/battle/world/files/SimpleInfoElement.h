// The head of a stage: costs, texts, rewards and experience.
#pragma once

class TiXmlElement;

namespace Orvanta {

struct NetworkStageInfo;
struct SimpleInfo;

void readSimpleInfo(const TiXmlElement& element, SimpleInfo& info);
// What the online configuration says of a stage wins over its file.
void overrideSimpleInfo(const NetworkStageInfo& online, SimpleInfo& info);

}  // namespace Orvanta
