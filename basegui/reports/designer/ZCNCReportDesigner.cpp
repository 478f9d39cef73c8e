/*
 * Runs the editing dialog modally and answers questions about the report in its shown tab.
 * ExecDialog registers the object as the open designer, and the queries go through m_dialogo to
 * the document of that tab. Outside ExecDialog that pointer is null, so they answer with an empty
 * list or string.
 */
#include "basegui/reports/designer/ZCNCReportDesigner.h"

#include "basegui/reports/designer/ZCNCReportDialogo.h"

static ZCNCReportDesigner* disenadorAbierto = nullptr;

ZCNCReportDesigner* GetNCReportDesigner() { return disenadorAbierto; }

ZCNCReportDesigner::ZCNCReportDesigner(QObject* padre) : QObject(padre) {}

ZCNCReportDesigner::~ZCNCReportDesigner()
{
    if (disenadorAbierto == this)
        disenadorAbierto = nullptr;
}

int ZCNCReportDesigner::ExecDialog(QWidget* padre)
{
    // The former designer comes back afterwards, so that one opened from within another does not
    // leave it unregistered.
    ZCNCReportDesigner* anterior = std::exchange(disenadorAbierto, this);
    const QPointer<ZCNCReportDesigner> yo(this);
    const QPointer<ZCNCReportDialogo> dialogo(new ZCNCReportDialogo(padre));
    m_dialogo = dialogo;
    dialogo->Abre(m_aFicheros);
    const int resultado = dialogo->exec();
    // The parent may have destroyed the dialog while exec ran; the pointer is null then and delete
    // does nothing.
    delete dialogo;
    if (yo)
        disenadorAbierto = anterior;
    return resultado;
}

ZCNCReportFieldEditControl* ZCNCReportDesigner::CreateFieldEditControl(bool) { return nullptr; }
ZCNCReportDatasourceControl* ZCNCReportDesigner::CreateDatasourceControl() { return nullptr; }

QList<QPair<QString, QString>> ZCNCReportDesigner::GetDataSourcesItemsModelsEnEdicion() const
{
    QList<QPair<QString, QString>> todos;
    if (const ZCNCReportDocumento* documento = m_dialogo ? m_dialogo->GetDocumento() : nullptr)
        for (const NCReportDef::Datos& datos : documento->GetDef().datos)
            todos.append({datos.id, datos.modelo});
    return todos;
}

QString ZCNCReportDesigner::GetCurrentDataSourceEnEdicion() const
{
    const ZCNCReportDocumento* documento = m_dialogo ? m_dialogo->GetDocumento() : nullptr;
    const NodoNCReport* nodo = documento ? documento->GetNodo(documento->GetLider()) : nullptr;
    return nodo && nodo->texto == QLatin1String("data") ? nodo->GetAtributo(QStringLiteral("id")) : QString();
}

#include "moc_ZCNCReportDesigner.cpp"
