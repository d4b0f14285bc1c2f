#pragma once

class BillDraft;
class QQuickItem;

// Whether the newest page is the editor in which this item lies, or its product picker. Sheets don't count.
bool isEditorOnTop(const QQuickItem *inEditor, const BillDraft *draft);

// Whether somebody types in the editor or its picker, though another page lies beside it.
bool isTypedIn(const QQuickItem *inEditor, const BillDraft *draft);
