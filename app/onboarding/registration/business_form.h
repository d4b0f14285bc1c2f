#pragma once
#include "business/saving/business_values.h"
#include <QCoroTask>

// The basic record of a business as it is being typed: of a new one, or of one that is corrected.
class BusinessForm : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isNew READ isNew NOTIFY changed)
    Q_PROPERTY(bool gstRegistered MEMBER m_gstRegistered NOTIFY changed)
    Q_PROPERTY(QString gstNo MEMBER m_gstNo NOTIFY changed)
    Q_PROPERTY(QString name MEMBER m_name NOTIFY changed)
    Q_PROPERTY(QString address MEMBER m_address NOTIFY changed)
    Q_PROPERTY(QString email MEMBER m_email NOTIFY changed)
    Q_PROPERTY(QString phone MEMBER m_phone NOTIFY changed)
    Q_PROPERTY(QString serverLogo READ serverLogo NOTIFY changed)
    Q_PROPERTY(QString logoFile READ logoFile NOTIFY changed)
    Q_PROPERTY(QVariantList selectedCategories READ categoryItems NOTIFY changed)
    Q_PROPERTY(bool isFilled MEMBER m_isFilled NOTIFY changed) // with the record as it is by now
    Q_PROPERTY(bool isSaving READ isSaving NOTIFY savingChanged)
public:
    explicit BusinessForm(QObject *parent = nullptr);

    Q_INVOKABLE void open(const QVariant &record); // no record: for a new business

    bool isNew() const { return !m_record.businessId; }
    QString serverLogo() const { return m_untyped.logoRemoved ? QString() : m_record.bussinessLogo; }
    QString logoFile() const { return m_untyped.logoFile; }
    Q_INVOKABLE void setLogo(const QString &file); // none: it is to be removed
    QVariantList categoryItems() const;
    Q_INVOKABLE void chooseCategories(const QList<int> &ids);
    Q_INVOKABLE static QString gstNoError(const QString &gstNo);

    Q_INVOKABLE void submit() { save(); }
    bool isSaving() const;

Q_SIGNALS:
    void changed();
    void savingChanged();

private:
    QCoro::Task<void> fillWithNewest(MybusinessDatum record);
    void fill(const MybusinessDatum &record); // sets every value
    void takeCategories();
    QList<SubChild_CategoryModalDatum> selectedCategories() const;
    BusinessValues values() const;
    bool isEdited() const;
    QCoro::Task<void> save();

    bool m_isFilled = false;
    MybusinessDatum m_record;
    BusinessValues m_untyped; // id, GST percentage and logo

    bool m_gstRegistered = true;
    QString m_gstNo;
    QString m_name;
    QString m_address;
    QString m_email;
    QString m_phone;
    QList<int> m_chosenCategories; // of a new business
    int m_saving = 0;
};
