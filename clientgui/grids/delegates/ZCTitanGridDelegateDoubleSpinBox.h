/*
 * Keeps the alignment, font, decimals and limits of numeric cells, and declares how a value
 * becomes text, goes into an editor and comes back from it. Made with a parent alone, it works
 * from the defaults set beside the members; the longer constructor replaces all of them.
 */
#pragma once

#include "clientgui/grids/delegates/EditorCampoTitan.h"

/// Cells with numbers: as many decimals as their field has, and separators of the language.
class ZCTitanGridDelegateDoubleSpinBox : public EditorCampoTitan
{
    Q_OBJECT
public:
    explicit ZCTitanGridDelegateDoubleSpinBox(QWidget* padre = nullptr) : EditorCampoTitan(padre) {}
    ZCTitanGridDelegateDoubleSpinBox(Qt::Alignment alineamiento, const QFont& fuente, int decimales, double minimo,
                                     double maximo)
        : m_alineamiento(alineamiento), m_fuente(fuente), m_decimales(decimales), m_minimo(minimo), m_maximo(maximo)
    {
    }

    QString displayText(const QVariant& valor, const QLocale&) const override;
    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    /// Writes nothing that nobody has changed.
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;

private slots:
    // sender() is the editor whose signal called this slot. Called directly, it would be null and
    // commitData would carry a null editor.
    void commitDataEditor() { emit commitData(qobject_cast<QWidget*>(sender())); }

private:
    Qt::Alignment m_alineamiento = Qt::AlignRight | Qt::AlignVCenter;
    QFont m_fuente;
    int m_decimales = 2;
    double m_minimo = 0, m_maximo = 0;
};
