/*
 * Names the two fields that a pointer to a static table offers, and finds the name or the image of
 * an item by its code, which is the identifier of a sub-object of the table.
 */
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstaticaItem.h"

#include <QCoreApplication>

// GetCampoByIDCompuesto recognises this identifier and ICON by literals of its own, so a change
// has to be made there too.
ZCIdentificadorPrimario GetIdentificadorCampoNombreTablaEstatica() { return ZCIdentificadorPrimario("NAME"); }

QString GetNombreCampoNombreTablaEstatica() { return ZCMapObjeto::GetNombrePropiedadComun(pcNombre); }

ZCIdentificadorPrimario GetIdentificadorCampoIconoTablaEstatica() { return ZCIdentificadorPrimario("ICON"); }

QString GetNombreCampoIconoTablaEstatica() { return QCoreApplication::translate("QObject", "Icono"); }

QString GetNombreItemTablaEstatica(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& codigo)
{
    const ZCMapObjeto* item = tabla->GetObjeto(moTablaEstaticaItem, codigo);
    return item ? item->GetNombre() : QString();
}

const ZCImagen* GetImagenItemTablaEstatica(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& codigo)
{
    const ZCMapObjeto* item = tabla->GetObjeto(moTablaEstaticaItem, codigo);
    // Null has two meanings here: the table lacks the code, or the item has no loaded drawing.
    return item ? GetImagenDibujoTablaEstaticaItem(item) : nullptr;
}

void GetMimeSourceIcosItemTablaEstatica(const QString& columna, QString& ruta)
{
    const char* icono = columna == QLatin1String("NAME") ? "mtc_alfabetico"
                        : columna == QLatin1String("ID") ? "mtc_codigo"
                                                         : "";
    ruta = QStringLiteral(":/Resources/%1.png").arg(QLatin1String(icono));
}
