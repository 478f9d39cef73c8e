/*
 * Puts into words what an installation would do to stored data, and carries those changes between
 * server and client as a binary stream. LoadBinary fills the fields, GetTexto chooses a sentence
 * by `tipo`, and GetTextoLectura words the examples that travel as lines inside `texto` or
 * `campo`. When a proposal is turned down, GetPerdida makes from it the loss that follows, which
 * GetTexto can word in turn. GetTitulo and GetConsejo look through the whole list to choose what
 * stands around its lines.
 */
#include "core/protocol/ZCCambioInstalacion.h"

#include <QCoreApplication>

#include <algorithm>

// The class is no QObject, so the translation context has to be named here.
static QString tr(const char* texto) { return QCoreApplication::translate("ZCCambioInstalacion", texto); }

QString ZCCambioInstalacion::GetTextoLectura(const QString& texto)
{
    // QStringList::value gives an empty string past the end, so a text with fewer lines falls
    // through to the plainer sentences below.
    const QStringList lineas = texto.split(QLatin1Char('\n'));
    const QString antes = lineas.value(0), ahora = lineas.value(1), enlazada = lineas.value(2);
    QStringList codigos = lineas.value(3).split(QLatin1Char('\t'), Qt::SkipEmptyParts);
    const bool varios = codigos.size() > 1;
    const QString ultimo = codigos.isEmpty() ? QString() : codigos.takeLast();
    const QString todos = varios ? tr("%1 y %2").arg(codigos.join(QStringLiteral(", ")), ultimo) : ultimo;
    // Has to be tested before the codes: this case has codes too, and the next test would word it
    // as an item that should have another one.
    if (!enlazada.isEmpty())
        return (varios ? tr("donde «%1» quedaría en «%2» (escriba en %3 las fichas %4, con ese código)")
                       : tr("donde «%1» quedaría en «%2» (escriba en %3 la ficha %4, con ese código)"))
            .arg(antes, ahora, enlazada, todos);
    if (!ultimo.isEmpty())
        return (varios ? tr("donde «%1» sería «%2» (si no es lo mismo, dé otros códigos que %3 a esos ítems)")
                       : tr("donde «%1» sería «%2» (si no es lo mismo, dé otro código que %3 a ese ítem)"))
            .arg(antes, ahora, todos);
    if (antes.isEmpty())
        return tr("donde no había nada y habría «%1»").arg(ahora);
    return ahora.isEmpty() ? tr("donde «%1» quedaría vacío").arg(antes) : tr("donde «%1» sería «%2»").arg(antes, ahora);
}

QString ZCCambioInstalacion::GetTexto() const
{
    const QString cuantos = registros == 1 ? tr("1 registro") : tr("%1 registros").arg(registros);
    const QString suyos = registros ? QStringLiteral(": ") + cuantos : QString(); // a process has none, nor a variable
    // A number outside ETipo matches no case and ends in the empty string at the bottom.
    switch (tipo) {
    case TablaQuitada: return tr("%1, la tabla entera: %2").arg(tabla, cuantos);
    case CampoQuitado:
    case CampoQueSigue:
    case TotalSinSitio:
        return texto.isEmpty()
                   ? QStringLiteral("%1, %2").arg(tabla, campo) + suyos
                   : tr("%1, %2, de la solución %3, que deja de encontrar lo que usa").arg(tabla, campo, texto) + suyos;
    case EnlaceCambiado:
        return texto.isEmpty()
                   ? tr("%1, %2, que ahora lleva a otra tabla: %3").arg(tabla, campo, cuantos)
                   : tr("%1, %2, de la solución %3, que deja de llevar a su tabla").arg(tabla, campo, texto) + suyos;
    case ValoresCortados:
        return texto.isEmpty() ? tr("%1, %2, que no cabe entero: %3").arg(tabla, campo, cuantos)
                               : tr("%1, %2, %3").arg(tabla, campo, GetTextoLectura(texto)) + suyos;
    case TareaSinProceso: return tr("la tarea programada %1 pierde su proceso, %2").arg(tabla, texto);
    case TablaRenombrada:
        // The same name on both sides means that the table gets its own records back, not that it
        // has a new name.
        return texto == tabla ? tr("%1 vuelve a tener sus fichas (%2)").arg(tabla, cuantos)
                              : tr("%1 es ahora %2 (%3)").arg(tabla, texto, cuantos);
    case CampoRenombrado:
        // Name, value now and value then make three lines. With Total, 10 and 12 the last two go
        // to GetTextoLectura, which says that «10» would be «12»; a fourth line is left for
        // GetPerdida.
        if (const QStringList partes = campo.split(QLatin1Char('\n')); partes.size() > 2)
            return tr("%1, %2, %3")
                       .arg(tabla, partes.at(0), GetTextoLectura(partes.mid(1, 2).join(QLatin1Char('\n')))) +
                   suyos;
        return texto == campo ? tr("%1: %2 vuelve a tener lo que tenía (%3)").arg(tabla, campo, cuantos)
                              : tr("%1: %2 es ahora %3 (%4)").arg(tabla, campo, texto, cuantos);
    case ClaveRepetida:
        // With a `marca` the clash is between records that have nothing in the field, and the way
        // out is that condition on the index. Without one, `texto` lists the records that share a
        // key.
        if (!marca.isEmpty())
            return tr("%1: %2 no tienen nada en %3, y con una clave única solo uno puede quedar así. Ponga "
                      "%4 en la \"Condición para indexar\" de ese índice: los que no tengan nada no entrarán en él.")
                .arg(tabla, cuantos, campo, marca);
        return tr("%1: hay fichas con la misma clave %2, y de cada dos una no saldría en ese orden. "
                  "Cámbielas o, si no es el código ni busca por ella ningún enlace, haga que la clave acepte "
                  "repetidas:\n%3")
            .arg(tabla, campo, texto);
    case SolucionAntes: return tr("%1 viene de la solución %2. Instale antes esa.").arg(tabla, texto);
    case FaltaHeredado:
        return tr("%1, que nadie podrá abrir: hereda %2, y eso no está en el servidor. Instale antes la solución que "
                  "lo "
                  "tiene")
            .arg(tabla, texto);
    }
    return QString();
}

QString ZCCambioInstalacion::GetPregunta() const
{
    // EsSuyo has to be asked because its type is CampoRenombrado too, although no name has changed
    // there.
    return EsSuyo() ? tr("¿Vuelve lo que se escribió antes de que se calculara? Si no, se queda lo calculado.")
                    : tr("¿Ha cambiado de nombre?");
}

ZCCambioInstalacion ZCCambioInstalacion::GetPerdida() const
{
    ZCCambioInstalacion perdida(*this);
    // Asked of this object and not of the copy: once `perdida.campo` changes it differs from
    // `texto`, and EsSuyo no longer holds for the copy.
    if (EsSuyo()) {
        const QStringList partes = campo.split(QLatin1Char('\n'));
        perdida.campo = tr("%1, lo que se había escrito").arg(partes.at(0));
        if (!partes.value(3).isEmpty())
            perdida.campo += tr(", como «%1»").arg(partes.at(3));
    }
    // A field for which EsSuyo holds passes through here as well. `texto` must be emptied:
    // CampoQuitado with a `texto` means a field of another solution, both to EsDeOtraSolucion and
    // to GetTexto.
    if (EsPropuesta()) {
        perdida.tipo = tipo == TablaRenombrada ? TablaQuitada : CampoQuitado;
        perdida.texto.clear();
    }
    return perdida;
}

QString ZCCambioInstalacion::GetTitulo(const CambiosInstalacion& cambios)
{
    const bool hay = std::any_of(cambios.cbegin(), cambios.cend(), [](const ZCCambioInstalacion& cambio) {
        return cambio.tipo == ZCCambioInstalacion::CampoQueSigue ||
               (cambio.tipo == ValoresCortados && !cambio.texto.isEmpty());
    });
    return hay ? tr("Esta instalación cambia, quita o deja sin uso lo que hay en:")
               : tr("Esta instalación quita o deja sin uso lo que hay en:");
}

QString ZCCambioInstalacion::GetConsejo(const CambiosInstalacion& cambios)
{
    // A total with a `marca` does not count here, since the advice is about existing records that
    // would add up the new values.
    const bool hay = std::any_of(cambios.cbegin(), cambios.cend(), [](const ZCCambioInstalacion& cambio) {
        return cambio.tipo == ZCCambioInstalacion::CampoQueSigue && cambio.marca.isEmpty();
    });
    return hay ? tr("Las fichas que ya hay suman también lo nuevo: una factura cobrada, por ejemplo, volvería a deber "
                    "algo, y el IVA que un trigger guardó en ella seguiría siendo el de antes. Si han de quedarse como "
                    "están, no instale todavía: haga que el campo calculado que se suma se guarde, de tipo numérico, y "
                    "ponga la fórmula nueva en su \"Contenido inicial\".")
               : QString();
}

bool ZCCambioInstalacion::LoadBinary(QDataStream& s)
{
    // Same order as in SaveBinary. The fields are overwritten before the format is judged, so
    // after a false they hold whatever was read.
    quint8 formato = 0, cual = 0;
    s >> formato >> cual >> antes >> ahora >> tabla >> campo >> texto >> marca >> registros >> aceptado;
    tipo = ETipo(cual);
    return formato == 0 && s.status() == QDataStream::Ok;
}

void ZCCambioInstalacion::SaveBinary(QDataStream& s) const
{
    // The leading 0 is the format that LoadBinary demands; a field added or moved here has to
    // change there too.
    s << quint8(0) << quint8(tipo) << antes << ahora << tabla << campo << texto << marca << registros << aceptado;
}
