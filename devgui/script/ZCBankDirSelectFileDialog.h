#pragma once

#include "devgui/pickers/SelectorArbol.h"

class QCheckBox;
class ZCBankDirModel;
class ZCMapCaja;

/// Chooses a file from the bank of a box, or of one that it inherits.
class ZCBankDirSelectFileDialog : public SelectorArbol
{
    Q_OBJECT
public:
    /// The flag means nothing here.
    ZCBankDirSelectFileDialog(const ZCMapCaja* caja, bool, QWidget* parent);

    /// The item of a path, or its nearest folder.
    void SelectItemByPath(const QString& path);
    /// Empty when nothing was chosen. With "Aplicar macros" the path of a file of the box itself begins with
    /// "(CurrentProject)".
    QString GetPathItemSelect() const;
    /// The name of the box that holds the file; empty when that is said by the macro.
    QString GetDescripcionProjectItemSelect() const;
    void accept() override;

    bool m_bPermiteCarpetas = false; ///< a folder can be chosen, too

protected:
    bool SePuedeElegir(const QModelIndex&) const override;

private:
    const ZCMapCaja* m_caja;
    ZCBankDirModel* m_modelo;
    QCheckBox* m_macros;
    QString m_elegido; ///< the full path
    bool m_aplicaMacros = true;
};
