#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

class QSvgWidget;

/// Shows the picture of an SVG object, never larger than it is, and exchanges it with files.
class ZCMapSvgEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapSvgEditView(ZCMapObjeto* svg, QWidget* parent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());

    void Reset() override;
    /// False, after saying why, when the file has no picture that could be shown later.
    bool Importa(const QString& ruta);
    bool Exporta(const QString& ruta);

public slots:
    void onAbrirArchivo();
    void onExportarArchivo();

private:
    void initFormMapObjeto();
    void createActionsAndToolbar();

    static QString m_szLastPath;

    QSvgWidget* m_svg;
    QAction* m_importar = nullptr;
};
