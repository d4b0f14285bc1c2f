#pragma once

class BillDraft;
class OpenPage;
class QQuickItem;

// Whether the newest page is the editor in which this item lies, or its product picker. Sheets don't count.
bool isEditorOnTop(const QQuickItem *inEditor, const BillDraft *draft);

const OpenPage *topSheet();                       // null: none is open
int productOfSerialSheet(const BillDraft *draft); // 0: the top sheet is not this draft's serial sheet
