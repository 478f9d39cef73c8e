#pragma once

#include "basegui/app/ZCDialog.h"
#include "core/model/emi.h"

#include <QVariant>

class QComboBox;
class QListWidget;
class QListWidgetItem;
class ZCEnumList;

/// One of a few choices: run it with `exec` after `SetEnumList`.
class ZCDlgEnumSelect : public ZCDialog
{
    Q_OBJECT
public:
    /// `tipo` gives the icon of a band above, which is left out for moNinguno. `desplegable`: a drop-down box instead
    /// of a list.
    ZCDlgEnumSelect(QWidget* parent, const QString& titulo, const QString& rotulo, EMITipoMapObjeto tipo,
                    bool desplegable);

    /// The first entry is marked.
    void SetEnumList(const ZCEnumList&);
    /// Null when nothing was chosen.
    QVariant GetSelectedEnum() const { return m_elegido; }

public slots:
    /// Without choices it cancels.
    void accept() override;

protected slots:
    void OnSeleccionEnum(QListWidgetItem*);

private:
    QComboBox* m_desplegable = nullptr;
    QListWidget* m_lista = nullptr;
    QVariant m_elegido;
};
