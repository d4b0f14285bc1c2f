/*
 * Checks each tool against the kind of entry shown before it acts; drawing and labels are left to
 * whoever listens to the signals, while cropping and trimming go to the entry.
 */
#include "media/editor/picture_editor.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

void PictureEditor::setEntry(MediaEntry *entry)
{
    if (entry == m_entry) return;
    m_entry = entry;
    // Drawing ends with a change of entry, but setting the same entry again returns above and
    // leaves the tool on.
    m_tool = EditorTool::none;
    if (currentIsEditableVideo()) entry->trimCtrl().prepare(entry->file());
    Q_EMIT changed();
}

void PictureEditor::toggleDrawMode()
{
    if (!currentIsEditableImage()) return;
    m_tool = isDrawing() ? EditorTool::none : EditorTool::draw;
    Q_EMIT changed();
}

void PictureEditor::openTextInput(int label)
{
    if (currentIsEditableImage()) Q_EMIT textInputWanted(label);
}

QCoro::Task<void> PictureEditor::crop()
{
    if (!currentIsEditableImage()) co_return;
    // The entry shown may change while the sheet is open. The result goes to the entry it was made
    // from, or nowhere if that is gone; an empty result leaves the picture as it was.
    const QPointer entry = m_entry;
    const QVariantMap wish{{"image", entry->address()}, {"quality", 95}};
    const QString file = (co_await Util::showAdaptiveSheet(u"ImageCropper"_s, wish, false, false)).toString();
    if (entry && !file.isEmpty()) entry->replacePicture(file);
}

void PictureEditor::editCurrentVideo()
{
    if (currentIsEditableVideo()) m_entry->trimCtrl().release();
}
