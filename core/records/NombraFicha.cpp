/*
 * Makes the texts by which people recognise a record. Names are built on GetDistintivo, which
 * looks for a unique text in tables without a name field and falls back on GetCodigos.
 * GetNombreEnlazado goes another way and lets the calculator follow a link to the name at its
 * other end.
 */
#include "core/records/NombraFicha.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/ZCFicha.h"

#include <QCoreApplication>

QString GetCodigos(const ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    QStringList codigos;
    const ZCDisenoTabla::Campo* campo = diseno.BuscaCampo(diseno.GetCampoCodigo());
    if (campo && !registro.IsEmpty(diseno.GetCampoCodigo())) { // a new one has none yet
        // The codes of the ascendants come before its own, and empty ones leave no stray hyphen:
        // 12 and 3 give "12-3".
        for (const int i : campo->ascendientes + QVector<int>{diseno.GetCampoCodigo()}) {
            QString codigo;
            registro.GetCampo(i, codigo);
            if (!codigo.isEmpty())
                codigos.append(codigo);
        }
    }
    return codigos.join('-');
}

/// By which people know a record without a name, such as an invoice: a text that no other one of its table has. Else
/// the codes.
static QString GetDistintivo(const ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    QString texto;
    // Skipped when the table has a name field; otherwise the first suitable index with a text in
    // this record decides.
    for (int k = 0; diseno.GetCampoNombre() < 0 && texto.isEmpty() && k < diseno.NumeroIndices(); ++k) {
        const ZCDisenoIndice& indice = *diseno.BuscaIndice(k);
        // Only an index of a single part will do: in one of several parts, a single field may
        // repeat.
        const int i = indice.partes.size() == 1 ? indice.partes.first().campo : -1;
        const ZCDisenoTabla::Campo* campo = i == diseno.GetCampoCodigo() ? nullptr : diseno.BuscaCampo(i);
        if (campo && indice.tipo == tiClaveUnica && campo->EsAlfabetico() && campo->enlace == cpNinguno)
            registro.GetCampo(i, texto);
    }
    return texto.isEmpty() ? GetCodigos(registro) : texto;
}

QString NombraFicha(const ZCRegistro& registro)
{
    const QString codigos = GetDistintivo(registro), tabla = registro.GetTabla()->GetNombre();
    return codigos.isEmpty() ? QCoreApplication::translate("NombraFicha", "Una ficha de %1").arg(tabla)
                             : QCoreApplication::translate("NombraFicha", "La ficha %1 de %2").arg(codigos, tabla);
}

QString IdentificaFicha(const ZCRegistro& registro)
{
    QString ficha = GetNombreSingularTabla(registro.GetTabla()).GetCurrentString(true);
    if (!registro.GetDir())
        return ficha;
    // A copy takes the old bytes, so that the record is called by what was read and not by what is
    // being typed.
    ZCRegistro guardada(registro);
    if (!registro.GetOldBuffer().isEmpty())
        guardada.SetBufferOnlyNew(registro.GetOldBuffer());
    const QString codigos = GetDistintivo(guardada);
    QString nombre;
    guardada.GetCampoNombre(nombre);
    if (!codigos.isEmpty())
        ficha += ' ' + codigos;
    // With code 12 and name Norte this adds " 12 (Norte)"; without a code, just " Norte".
    if (!nombre.isEmpty())
        ficha += codigos.isEmpty() ? ' ' + nombre : QStringLiteral(" (%1)").arg(nombre);
    return ficha;
}

QString GetNombreEnlazado(ZCFicha& ficha, int i)
{
    const ZCMapObjeto* campo = GetCampo(ficha.GetTabla(), i);
    const ZCMapObjeto* maestra = GetMapTablaEnlazada(campo);
    const ZCMapObjeto* nombre = maestra ? GetCampoNombre(maestra) : nullptr;
    // A static table has no name field of its own to find, so a common identifier serves below;
    // any other link without one gives an empty text.
    if (!nombre && GetTipoCampoPuntero(campo) != cpEstatica)
        return {};
    const ZCIdentificadorPrimario id = nombre ? nombre->GetIdentificador() : GetIdentificadorCampoNombreTablaEstatica();
    // For a field CLI and a name field NOM the path is "#CLI.NOM".
    const QString ruta = QStringLiteral("#%1.%2").arg(campo->GetIdentificador().GetTexto(), id.GetTexto());
    return ficha.GetCalculador()->Calcular(ZCFormula(ruta)).GetTexto();
}
