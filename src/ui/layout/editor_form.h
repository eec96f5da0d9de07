#pragma once

#include "ui/layout/layout_document.h"

namespace zizod {

struct Xml;

/// Turns a layout as it is written, in XML, into a document. Each container gets the suffix of its view class as
/// `linkname`, and an instance of a template that template's name as `template`. A family of templates becomes one
/// template for each variant, with the parts that it uses written out. Throws `BadDocument` when the root element isn't
/// "ui" or a part is unknown.
LayoutDocument readEditorForm(const Xml& file, const std::string& name);

} // namespace zizod
