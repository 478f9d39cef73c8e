#include "core/records/NombraFicha.h"

#include "core/model/ZCMapObjeto.h"
#include "core/records/ZCRegistro.h"

#include <QCoreApplication>

QString NombraFicha(const ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    QStringList codigos;
    if (const ZCDisenoTabla::Campo* campo = diseno.BuscaCampo(diseno.GetCampoCodigo())) {
        for (const int i : campo->ascendientes + QVector<int>{diseno.GetCampoCodigo()}) {
            QString codigo;
            registro.GetCampo(i, codigo);
            if (!codigo.isEmpty())
                codigos.append(codigo);
        }
    }
    const QString tabla = registro.GetTabla()->GetNombre();
    return codigos.isEmpty()
               ? QCoreApplication::translate("NombraFicha", "Una ficha de %1").arg(tabla)
               : QCoreApplication::translate("NombraFicha", "La ficha %1 de %2").arg(codigos.join('-'), tabla);
}
