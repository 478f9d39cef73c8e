#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

/// Path of a file or of a folder, typed or chosen in the file dialog.
class ZFilePathEditBrowser : public ZLineEditBrowser
{
    Q_OBJECT
public:
    /// With `guardar` the file is one to be written and need not exist yet.
    explicit ZFilePathEditBrowser(QWidget* parent = nullptr, bool guardar = false, bool directorio = false);

    /// Filters of the file dialog, as `QFileDialog` takes them. A new file gets the ending of the first one.
    void SetFiltros(const QString& filtros) { m_filtros = filtros; }

protected:
    void onPressBrowser() override;

private:
    bool m_guardar;
    bool m_directorio;
    QString m_filtros;
};
