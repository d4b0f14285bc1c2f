#pragma once
#include "business/business_part.h"
#include "core/lists/row_list.h"
#include "onboarding/profile/awards/award.h"
#include "onboarding/profile/photos/limited_picker.h"

// The awards of the business that was selected when their page opened. There is always a first one. An award
// is named by its key, for its place may change while a photo is on its way.
class BusinessAwardRecognitionState : public QObject, private BusinessPart {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowListModel *awards READ awards CONSTANT)
    Q_PROPERTY(QVariantList months READ months CONSTANT)
    Q_PROPERTY(QVariantList years READ years CONSTANT) // the newest first
    Q_PROPERTY(LimitedPicker *picker READ picker CONSTANT)
public:
    using Awards = RowList<Award, &Award::key>;
    explicit BusinessAwardRecognitionState(QObject *parent = nullptr);

    Awards *awards() { return &m_awards; }
    LimitedPicker *picker() { return &m_picker; }
    static QVariantList months();
    static QVariantList years();
    Q_INVOKABLE static QString monthName(int month);

    Q_INVOKABLE void addNewAward();
    Q_INVOKABLE void removeAward(int key);
    Q_INVOKABLE void setName(int key, const QString &name);
    Q_INVOKABLE void setMonth(int key, int month);
    Q_INVOKABLE void setYear(int key, int year);
    Q_INVOKABLE void pickAwardImage(int key);
    Q_INVOKABLE void removeImage(int key, int index);
    Q_INVOKABLE void save();

private:
    void clear() override;
    void append(Award award);
    void change(int key, const std::function<void(Award &)> &how);
    void markUnsaved();

    int m_business = selectedBusiness();
    int m_lastKey = 0;
    Awards m_awards;
    QList<Award> m_saved;
    LimitedPicker m_picker;
};
