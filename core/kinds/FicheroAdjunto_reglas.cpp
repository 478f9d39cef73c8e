/*
 * Holds the rules of attached files and picks the ones a client needs. The choice walks the
 * attached files of a box, compares word size and system with those asked for, and joins each name
 * to the local folder of the site.
 */
#include "core/kinds/FicheroAdjunto.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "core/script/ZSysInfo.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"

void OnInitFicheroAdjunto(ZCMapObjeto* o)
{
    SetPlatformSOFicheroAdjunto(o, -1); // all systems
    SetNumeroBitsFicheroAdjunto(o, 32);
}

bool IsEnablePropiedadFicheroAdjunto(int i, ZCMapObjeto*) { return i != FicheroAdjunto_NombreFichero; }

void GetItemsPropiedadFicheroAdjunto(int i, ZCMapObjeto*, ZCEnumList& items)
{
    // The system property is edited as tePlataformas and gets no items from here.
    if (i != FicheroAdjunto_Bits)
        return;
    // The value 0 is the one that GetFicherosAdjuntosDeLaCaja matches with any word size.
    items.addItem(QCoreApplication::translate("FicheroAdjuntoBits", "Todos"), 0);
    items.addItem(QCoreApplication::translate("FicheroAdjuntoBits", "32 bits"), 32);
    items.addItem(QCoreApplication::translate("FicheroAdjuntoBits", "64 bits"), 64);
}

void GetFicherosAdjuntosDeLaCaja(const ZCMapCaja* caja, short so, unsigned char bits, QStringList& rutas)
{
    const ZCSubcaja* ficheros = caja->GetSubcaja(moFicheroAdjunto);
    QString carpeta;
    // Without attached files, a site or a local folder, nothing is appended and rutas keeps what
    // it had.
    if (!ficheros || !caja->GetSitio() || !caja->GetSitio()->GetPathLocal(carpeta))
        return;
    for (const ZCMapObjeto* fichero : *ficheros) {
        const int suyos = GetNumeroBitsFicheroAdjunto(fichero);
        const QString& nombre = GetFileNameFicheroAdjunto(fichero);
        // With bits at 64, a file marked 0 or 64 goes on to the other tests and one marked 32 is
        // left out.
        if ((suyos != 0 && suyos != bits) || nombre.isEmpty() ||
            !ZSysInfo::PerteneceA(ZSysInfo::ePlatformSO(GetPlatformSOFicheroAdjunto(fichero)),
                                  ZSysInfo::ePlatformSO(so)))
            continue;
        QString ruta;
        // A refused name gives a warning with the descriptor of its object, and the loop goes on
        // with the next file.
        if (RutaSegura(carpeta, nombre, ruta)) {
            rutas.append(ruta);
        } else {
            QString descriptor;
            fichero->GetFullDescriptor(descriptor);
            GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores,
                                      ZCMapObjeto::tr("%1: nombre de fichero no válido: %2").arg(descriptor, nombre),
                                      ZCGestorMensajes::Aviso);
        }
    }
}
