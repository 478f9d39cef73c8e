/*
 * Lays out a row without margins around a hidden combo box, which SetDatos fills with a single
 * data source: its id as the text, its model as the user data.
 */
#include "basegui/reports/designer/ZCNCReportFieldEditControl.h"

#include <QComboBox>
#include <QHBoxLayout>

ZCNCReportFieldEditControl::ZCNCReportFieldEditControl(bool, QWidget* padre)
    : QWidget(padre), m_pLayout(new QHBoxLayout(this)), m_pComboDS(new QComboBox(this))
{
    m_pLayout->setContentsMargins(0, 0, 0, 0);
    m_pLayout->addWidget(m_pComboDS);
    // The attribute "data" of what is being changed chooses the source.
    m_pComboDS->hide();
}

void ZCNCReportFieldEditControl::SetEditorText(const QString&) {}

void ZCNCReportFieldEditControl::SetDatos(const QString& id, const QString& modelo)
{
    // Setting the same source again leaves the entry alone, so the combo box emits no index
    // changes for it.
    if (m_pComboDS->count() == 1 && m_pComboDS->itemText(0) == id && m_pComboDS->itemData(0) == modelo)
        return;
    m_pComboDS->clear();
    m_pComboDS->addItem(id, modelo);
}

#include "moc_ZCNCReportFieldEditControl.cpp"
