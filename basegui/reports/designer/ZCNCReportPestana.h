#pragma once

#include "basegui/reports/designer/ZCNCReportDocumento.h"

#include <QWidget>

class QTreeWidget;
class ZCNCReportAtributos;
class ZCNCReportLienzo;

/// One definition: its page, and at its right the attributes of what is selected and what no band shows: data sources,
/// totals and groups. One that the engine refuses shows why, and is left as it is.
class ZCNCReportPestana : public QWidget
{
    Q_OBJECT
public:
    explicit ZCNCReportPestana(const QString& fichero, QWidget* padre = nullptr);

    /// Null when the definition was refused, as the others are then.
    ZCNCReportDocumento* GetDocumento() const { return m_documento; }
    ZCNCReportLienzo* GetLienzo() const { return m_lienzo; }
    QTreeWidget* GetArbol() const { return m_arbol; }
    /// Writes what is still being typed.
    void Confirma();

private:
    void LlenaArbol();
    void MarcaArbol();

    ZCNCReportDocumento* m_documento = nullptr;
    ZCNCReportLienzo* m_lienzo = nullptr;
    ZCNCReportAtributos* m_atributos = nullptr;
    QTreeWidget* m_arbol = nullptr;
};
