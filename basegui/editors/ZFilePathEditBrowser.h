#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

/// Path of a file or of a folder, typed or chosen in the file dialog.
class ZFilePathEditBrowser : public ZLineEditBrowser
{
    Q_OBJECT
public:
    /// With `bGuardar` the file is one to be written and need not exist yet.
    explicit ZFilePathEditBrowser(QWidget* pParent = nullptr, bool bGuardar = false, bool bDirectorio = false);

    /// Filters of the file dialog, as `QFileDialog` takes them.
    void SetFiltros(const QString& szFiltros) { m_szFiltros = szFiltros; }

protected:
    void onPressBrowser() override;

private:
    bool m_bGuardar;
    bool m_bDirectorio;
    QString m_szFiltros;
};
