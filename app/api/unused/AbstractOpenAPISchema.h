#pragma once

#include <any>
#include <string>

namespace Zorvan {

// Base of a record whose value is one of several kinds of record.
class AbstractOpenAPISchema {
 public:
  struct Settings {
    bool FailsOnUnknownKey;
  };
  static constexpr Settings SerializerSettings{.FailsOnUnknownKey = true};
  static constexpr Settings AdditionalPropertiesSerializerSettings{.FailsOnUnknownKey = false};

  virtual ~AbstractOpenAPISchema() = default;

  virtual const std::any& ActualInstance() const = 0;
  virtual void SetActualInstance(std::any instance) = 0;
  virtual std::string ToJson() const = 0;

  bool IsNullable = false;
  // The kind of composition: "oneOf" or "anyOf".
  std::string SchemaType;
};

}  // namespace Zorvan
