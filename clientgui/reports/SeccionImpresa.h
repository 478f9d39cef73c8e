#pragma once

#include "basegui/drawing/TextoCortado.h"
#include "basegui/reports/DibujoDeInforme.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/SeccionInforme.h"

#include <QColor>
#include <QFont>

#include <vector>

class QPaintDevice;
class QPainter;
class ZCProcesador;
class ZCProcesadorListaClient;

/// Whether a formula reads a total that there is none of, because what it adds up is no number.
bool LeeSinSuma(const ZCProcesador&, const ZCFormula&);

/// A control of a report as one run needs it: resolved once, in dots of the output.
struct ControlImpreso
{
    /// No letters go beyond `borde`, where the paper ends.
    ControlImpreso(const ZCMapObjeto* control, int dpi, int borde);

    /// The text of the control for the processor's current record.
    QString GetTexto(ZCProcesadorListaClient&) const;
    /// For the processor's current record; `linea` and `cuantas` as in ZCInformeItemInfo.
    void Pinta(ZCProcesadorListaClient&, QPainter*, const QRect&, int linea, int cuantas) const;
    /// The height that a growing text needs.
    int GetAltoNecesario(ZCProcesadorListaClient&, QPaintDevice*) const;
    /// Of the text that `desde` lines, of a rich one dots, of earlier pages have left; `parteLineas` as in ZCDocumento.
    TextoCortado Corta(ZCProcesadorListaClient&, QPaintDevice*, int desde, int sitio, bool parteLineas) const;
    bool EsTexto() const { return tipo == tciTexto || tipo == tciTextoEnriquecido; }

    const ZCMapObjeto* objeto;
    EMITipoControlInforme tipo;
    QRect rect;
    QRect letras; ///< where in it a text is written
    QFont fuente;
    QColor tinta;
    QColor fondo;
    bool opaco;
    int flags;
    bool crece;
    bool seParte;
    int dpi;
    DibujoDeInforme dibujo;
    QString campoDibujo; ///< path of the object field
};

/// The same for a section.
struct SeccionImpresa
{
    SeccionImpresa(const ZCMapObjeto* seccion, int dpi, int borde);

    const ZCMapObjeto* objeto;
    EMITipoSeccionInforme tipo;
    int alto;
    bool crece = false; ///< one of its texts does
    bool seParte;
    std::vector<ControlImpreso> controles;
};
