/*
 * Creates pages hidden, because Qt would otherwise show them together with their parent.
 */
#include "basegui/app/ZCWizardPage.h"

ZCWizardPage::ZCWizardPage(QWidget* wizard) : QWidget(wizard) { hide(); }
